namespace DEZidaz;

public class ProductSettingsZVQ : ProductSettings
{
    public Grade _Grade;

    /// <summary>The school year whose edition runs.</summary>
    public static Grade pGrade => (pInstance as ProductSettingsZVQ)?._Grade ?? Grade.Preschool;

    /// <summary>Makes the program another school year's edition, with its lessons.</summary>
    public void Become(Grade grade)
    {
        _Grade = grade;
        foreach (var details in _EnvironmentDetails) details._OrvaloProductId = $"{grade}";
    }
}
