// A plug-in for clang-tidy, which limits the checks to the game's own code. Without it, clang-tidy would also check the
// standard library with every source, which takes ten times as long.

#include <clang/AST/ASTContext.h>
#include <clang/Frontend/FrontendPluginRegistry.h>

namespace {

class Chooser : public clang::ASTConsumer {
  void HandleTranslationUnit(clang::ASTContext& code) override {
    const clang::SourceManager& sources = code.getSourceManager();
    std::vector<clang::Decl*> own;
    // This call leaves out the declarations of the precompiled header that the source doesn't use, so they needn't be
    // loaded.
    for (clang::Decl* const declaration : code.getTranslationUnitDecl()->noload_decls()) {
      const clang::SourceLocation place = sources.getExpansionLoc(declaration->getLocation());
      if (place.isValid() && !sources.isInSystemHeader(place)) own.push_back(declaration);
    }
    code.setTraversalScope(own);
  }
};

class OwnCode : public clang::PluginASTAction {
  std::unique_ptr<clang::ASTConsumer> CreateASTConsumer(clang::CompilerInstance&, llvm::StringRef) override {
    return std::make_unique<Chooser>();
  }
  bool ParseArgs(const clang::CompilerInstance&, const std::vector<std::string>&) override { return true; }
  ActionType getActionType() override { return AddBeforeMainAction; }
};

const clang::FrontendPluginRegistry::Add<OwnCode> kOwnCode("own-code", "The checks see the game's own code only.");

}  // namespace
