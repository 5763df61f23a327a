namespace DEZidaz;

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

    /// <summary>The school year whose edition runs.</summary>
    public static Grade pGrade => (pInstance as ProductSettingsZVQ)?._Grade ?? Grade.Preschool;

    /// <summary>True when the school year was chosen by hand: it stays, whichever child plays.</summary>
    public static bool pIsFixed { get; set; }

    public static Grade GetGradeOfAge(int years) =>
        (Grade)Array.FindLastIndex(FirstAges, first => first <= Math.Max(years, 0));

    /// <summary>Before a child's data are loaded. Without a year of its own it gets the edition with which the program began.</summary>
    public static void BecomeEditionOf(Grade? child)
    {
        if (!pIsFixed)
            (pInstance as ProductSettingsZVQ)?.Change(child ?? mUsual);
    }

    /// <summary>Makes the program another school year's edition, with its lessons.</summary>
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
