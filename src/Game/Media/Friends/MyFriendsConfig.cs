namespace MyFriends;

using DEZidaz;

/// <summary>The story's films, for each school year by lands, and the voices of those who play in them.</summary>
public class MyFriendsConfig : SettingsAsset
{
    public GradeCutsceneData[] _GradeCutsceneData;
    public ActorRollOverVO[] _ActorRollOverVos;

    /// <summary>The films for the child's school year.</summary>
    public GradeCutsceneData? pCurGradeCutsceneData { get; private set; }

    public GradeCutsceneData? GetCurGradeData(Grade grade) =>
        Array.Find(_GradeCutsceneData, data => data._Grade == grade);

    public string GetParsedCutsceneURL(string url) => ResourceManager.ParseURL(url);

    /// <summary>Null for a film without a known actor.</summary>
    public SoundClip? GetActorRollOverVo(string actor) =>
        Array.Find(_ActorRollOverVos, voice => voice._Actor == actor)?._RollOverVo;

    protected override void OnEnable()
    {
        base.OnEnable();
        ReadGrade();
    }

    /// <summary>Another child of the family may be in another year.</summary>
    internal void ReadGrade() => pCurGradeCutsceneData = GetCurGradeData(ProductSettingsZVQ.pGrade);
}
