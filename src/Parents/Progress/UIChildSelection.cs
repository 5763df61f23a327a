namespace DEZidaz;

/// <summary>Chooses one of the family's children; each entry's data is the child's account.</summary>
public class UIChildSelection : UIDropDown
{
    /// <param name="currentSelected">The name to begin with; without one it is who was looked at or logged in last.</param>
    public void Show(string currentSelected) =>
        ParentCenter.ParentCenterManager.PopulateChildSelection(this, currentSelected, child => child);
}
