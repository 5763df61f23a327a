namespace DEZidaz;

/// <summary>Widget data for a child in a list.</summary>
public class ChildData
{
    public UserLoginInfo? _Info;
}
