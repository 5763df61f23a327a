namespace DEZidaz;

/// <summary>The way out of an error: on with what was begun, or to the login, unless it is there already.</summary>
public class LoginReturn : Component
{
    public void Return()
    {
        if (LoginManager.IsLoginScene(ResourceManager.pCurrentLevel))
            return;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        // After a critical error a child that plays already stays; only a level that never came is left for the village.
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
