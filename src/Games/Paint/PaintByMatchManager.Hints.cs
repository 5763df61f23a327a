namespace ZVQMiniGames.PaintBy.Match;

using System.Globalization;

/// <summary>Hints: a hand points at a pot of paint and the place where its color belongs.</summary>
public partial class PaintByMatchManager
{
    private int mWrongTaps;

    /// <summary>First a pot of paint, then the place for its color or, for a wrong move, another one.</summary>
    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (!mIsGameRunning || pAnswerWidgets.Count == 0)
            return null;
        if (mSelectedSwatch < 0 || FindLabel(mSelectedSwatch) == null)
            return (
                _GameHUD
                    ._SwatchMenu
                    .pChildWidgets[int.Parse(pAnswerWidgets[0].Name, CultureInfo.InvariantCulture)]
                    .Owner,
                null
            );
        return pAnswerWidgets.Find(label => label.Name == $"{mSelectedSwatch}" == isRight) is { } place
            ? (place.Owner, null)
            : null;
    }

    public override void PlayHint()
    {
        if (!mIsGameRunning)
            return;
        if (mSelectedSwatch >= 0 && FindLabel(mSelectedSwatch) is { } place)
        {
            ExecuteHint(Vector3.Zero, place.pPosition, false);
            return;
        }
        var swatch = _GameHUD._SwatchMenu.pChildWidgets.Find(widget =>
            _GameHUD.IsVisibleInMenu(widget) && GetDestinationWidget(widget) != null
        );
        if (swatch != null)
            ExecuteHint(swatch.pPosition, GetDestinationWidget(swatch)!.pPosition, true);
    }

    /// <summary>Repeats what to find for the chosen color, or the task if there is nothing left to paint with it.</summary>
    public override void OnSpeakerClick()
    {
        if (FindLabel(mSelectedSwatch) == null)
        {
            base.OnSpeakerClick();
            return;
        }
        var question = mQuestions[mSelectedSwatch];
        _ContentManager.SetInterventionUsed(question);
        ShowSpeaking(true);
        StartRoutine(After(Speech.Say([.. question.GetVOs()]), () => ShowSpeaking(false)));
    }

    /// <summary>First label that still waits for this color; null if there is none.</summary>
    public UIWidget? GetDestinationWidget(UIWidget swatch) => pAnswerWidgets.Find(label => label.Name == swatch.Name);

    public void ExecuteHint(Vector3 start, Vector3 end, bool selectHint)
    {
        if (!selectHint)
            PointAt(end);
        else if (_HintManager != null)
            _HintManager.ShowTaps(start, end, _GameHUD.Transform);
    }

    private UIWidget? FindLabel(int swatch) => pAnswerWidgets.Find(label => label.Name == $"{swatch}");
}
