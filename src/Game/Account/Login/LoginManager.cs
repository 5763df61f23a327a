namespace DEZidaz;

public class LoginManager { public static ParentLoginInfo? pParentInfo { get; set; } }
