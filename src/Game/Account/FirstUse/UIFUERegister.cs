namespace DEZidaz;

public class UIFUERegister : UI
{
    public static UIFUERegister? pInstance { get; private set; }
}
