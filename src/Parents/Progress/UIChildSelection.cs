namespace DEZidaz;

/// <summary>Drop-down menu of the family's children; the data of each entry is the child's account.</summary>
public class UIChildSelection : UIDropDown
{
    /// <param name="currentSelected">Name of the child to select. By default, it is the one on the other pages.</param>
    public void Show(string currentSelected) =>
        ParentCenter.ParentCenterManager.PopulateChildSelection(this, currentSelected, child => child);
}
