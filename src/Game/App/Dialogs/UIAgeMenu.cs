namespace DEZidaz;

/// <summary>Menu for choosing an age in years.</summary>
public class UIAgeMenu : UIMenu
{
    public int _NumOfYears = 50;

    public override void Initialize(UI? parentUI)
    {
        base.Initialize(parentUI);
        if (pChildWidgets.Exists(item => item.Name == "Age1"))
            return;
        for (var age = 1; age <= _NumOfYears; age++)
        {
            var item = AddWidget($"Age{age}");
            item.pVisible = true;
            item.pText = $"{age}";
        }
    }
}
