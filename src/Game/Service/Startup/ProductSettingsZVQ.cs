namespace DEZidaz;

/// <summary>Product settings that include the school year of the edition.</summary>
public class ProductSettingsZVQ : ProductSettings
{
    private static readonly int[] FirstAges = [0, 5, 6, 7];

    public Grade _Grade;

    private static Grade mUsual;

    static ProductSettingsZVQ() =>
        Stage.Resetting += () =>
        {
            pIsFixed = false;
            mUsual = Grade.Preschool;
        };

    /// <summary>School year of the current edition.</summary>
    public static Grade pGrade => (pInstance as ProductSettingsZVQ)?._Grade ?? Grade.Preschool;

    /// <summary>True if the school year was chosen manually. It then stays the same for every child.</summary>
    public static bool pIsFixed { get; set; }

    public static Grade GetGradeOfAge(int years) =>
        (Grade)Array.FindLastIndex(FirstAges, first => first <= Math.Max(years, 0));

    /// <summary>Called before a child's data is loaded. Without a school year, the child gets the program's initial edition.</summary>
    public static void BecomeEditionOf(Grade? child)
    {
        if (!pIsFixed)
            (pInstance as ProductSettingsZVQ)?.Change(child ?? mUsual);
    }

    /// <summary>Switches the program to the edition for another school year, with its lessons.</summary>
    public void Become(Grade grade)
    {
        mUsual = grade;
        Change(grade);
    }

    private void Change(Grade grade)
    {
        _Grade = grade;
        foreach (var details in _EnvironmentDetails)
            details._OrvaloProductId = $"{grade}";
    }
}
