namespace DEZidaz;

/// <summary>The way out of an error: back to the login, unless it is there already.</summary>
public class LoginReturn : Component
{
    public void Return()
    {
        if (LoginManager.IsLoginScene(ResourceManager.pCurrentLevel)) return;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        LoginManager.LoginAgain();
    }
}
