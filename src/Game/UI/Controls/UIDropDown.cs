namespace DEZidaz;

public class UIDropDown : UI
{
}
