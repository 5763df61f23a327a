namespace DEZidaz;

/// <summary>What a child's item in a list stands for.</summary>
public class ChildData
{
    public UserLoginInfo? _Info;
}
