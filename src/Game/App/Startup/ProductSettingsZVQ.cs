namespace DEZidaz;

public class ProductSettingsZVQ : ProductSettings
{
    public Grade _Grade;

    /// <summary>The school year that is played: its lessons, games and colours.</summary>
    public void ChooseGrade(Grade inGrade)
    {
        _Grade = inGrade;
        foreach (var details in _EnvironmentDetails) details._OrvaloProductId = $"{inGrade}";
    }
}
