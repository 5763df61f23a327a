namespace DEZidaz;

/// <summary>Way out of an error: continues the game, or returns to the login scene unless that is open already.</summary>
public class LoginReturn : Component
{
    public void Return()
    {
        if (LoginManager.IsLoginScene(ResourceManager.pCurrentLevel))
            return;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        // After a critical error, a child that is logged in can play on; only if a level didn't load, it returns to the village.
        if (
            UIErrorHandler.pInstance.OrNull() is not { pErrorMessageType: ErrorMessageType.CRITICAL_ERROR }
            || !UserInfo.pIsReady
            || !UserState.pIsReady
        )
            LoginManager.LoginAgain();
        else if (ResourceManager.pLevelLoadingScreen)
            GameUtilities.LoadMainMenu();
    }
}
