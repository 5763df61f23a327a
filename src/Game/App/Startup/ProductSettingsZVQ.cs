namespace DEZidaz;

public class ProductSettingsZVQ : ProductSettings
{
    public Grade _Grade;

    /// <summary>Makes the program another school year's edition, with its lessons.</summary>
    public void Become(Grade grade)
    {
        _Grade = grade;
        foreach (var details in _EnvironmentDetails) details._OrvaloProductId = $"{grade}";
    }
}
