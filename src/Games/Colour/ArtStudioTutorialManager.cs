namespace ZVQMiniGames.ArtStudio;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Shows a new painter around: what is spoken of hops. Whoever begins to paint has understood.</summary>
public class ArtStudioTutorialManager : Component
{
    private const string DoneKey = "Studio_Introduced";
    private const float Hop = 1.25f, HopTime = .25f, Delay = .12f;
    private const int Hops = 4;

    public UIMain m_MainUI;
    public Step[] _Steps;

    /// <summary>Once for each child.</summary>
    public void Play(PairData? record)
    {
        if (record == null || record.GetBoolValue(DoneKey, false)) return;
        record.SetValueAndSave(DoneKey, "True");
        StartRoutine(StartHighlight());
    }

    private IEnumerator StartHighlight()
    {
        foreach (var step in _Steps)
        {
            while (Speech.pIsSpeaking) yield return null;
            if (m_MainUI.pChanges > 0) yield break;
            var shown = step._Shown.SelectMany(one => one.Get<ColorPickerUI>() is { } shelf ? shelf.pPots.Select(pot => pot.Owner) : [one]);
            foreach (var (i, one) in shown.Index()) Tween.ScaleTo(one, one.Transform.LocalScale, one.Transform.LocalScale * Hop, new TweenParam(HopTime, i * Delay, Hops, true, EaseType.EaseInOutSine));
            yield return Speech.Say(step._VO);
        }
    }

    [SceneRecord]
    public class Step
    {
        public SceneObject[] _Shown;
        public SoundClip _VO;
    }
}
