namespace DEZidaz;

/// <summary>Groups of toggle buttons in which only one is checked at a time.</summary>
public partial class UI
{
    private readonly Dictionary<string, List<UIToggleButton>> mToggleButtonGroups = [];

    public void RegisterToggleButtonInGroup(string groupName, UIToggleButton toggleButton)
    {
        if (!mToggleButtonGroups.TryGetValue(groupName, out var group))
            mToggleButtonGroups[groupName] = group = [];
        group.Add(toggleButton, false);
    }

    public void UnregisterToggleButtonInGroup(string groupName, UIToggleButton toggleButton)
    {
        if (mToggleButtonGroups.TryGetValue(groupName, out var group))
            group.Remove(toggleButton);
        else
            Log.Warn("Toggle Button group name not found: " + groupName);
    }

    public void UncheckOtherToggleButtonsInGroup(string groupName, UIToggleButton otherThan)
    {
        foreach (var button in mToggleButtonGroups.GetValueOrDefault(groupName)?.ToArray() ?? [])
            if (button != null && button != otherThan)
                button.pChecked = false;
    }

    public UIToggleButton? GetCheckedToggleButtonInGroup(string groupName) =>
        mToggleButtonGroups.GetValueOrDefault(groupName)?.Find(button => button != null && button.pChecked);
}
