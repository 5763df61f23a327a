namespace ZVQMiniGames.Finder.Bug;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The notebook that lists the bugs wanted, and the hints that follow from it.</summary>
public partial class UIMain
{
    /// <summary>Distance between the notebook's lines, which are shown side by side, in world units.</summary>
    private const float NoteWidth = 3.3f;
    private const float TakeOutTime = .35f;

    private static readonly Color Gray = new(.72f, .72f, .78f, 1);

    /// <summary>Pink, on which bugs of every color stand out.</summary>
    private static readonly Color Glow = new(1, .8f, .84f, 1);
    private static readonly Color Wrong = new(.9f, .21f, .17f, 1);

    public void ShowNoteBook()
    {
        var count = pRules.mBugTypeList.Count;
        for (var line = 0; line < count; line++)
        {
            var kind = pRules.mBugTypeList[line];
            var place = _NotePlaces[line].Transform;
            place.Position = place.Position with { X = mNoteMiddle + ((count - 1) / 2f - line) * NoteWidth };
            var x = Camera.Main!.WorldToScreen(place.Position).X;
            foreach (var widget in new[] { mNoteText[line], mNoteColors[line] })
                widget.Transform.Position = widget.Transform.Position with { X = x };
            mNoteText[line].pText = $"{kind.GetNumDesired()}";
            mNoteText[line].pVisible = true;
            if (kind.GetShape() != BugTypeDescription.Any)
            {
                CreateNoteIcon(kind.GetColor(), kind.GetShape(), _NotePlaces[line]);
                continue;
            }
            mNoteColors[line].pSprite = _ColorBlotches[kind.GetColor()];
            mNoteColors[line].pVisible = true;
        }
    }

    /// <summary>Makes the notebook glow until it has been read out.</summary>
    public IEnumerator FlashNotepad()
    {
        var paper = _NotepadBoxRenderer.Materials[0];
        for (var time = 0f; time < FLASH_TIME || Speech.pIsSpeaking; time += Clock.Delta)
        {
            paper.Color = Color.Lerp(mSavedColor, Glow, .5f * (1 - MathF.Cos(time / FLASH_TIME * MathF.PI)));
            yield return null;
        }
        paper.Color = mSavedColor;
    }

    /// <summary>
    /// Shows in red what a check has found wrong: numbers in the notebook, and places of bugs that don't belong in the box.
    /// </summary>
    public void MarkWrong()
    {
        foreach (var (kind, number) in pRules.mBugTypeList.Zip(mNoteText))
            if (mBugsInBox.Count(bug => kind.Fits(bug.GetColor(), bug.GetShape())) != kind.GetNumDesired())
                number.pTextColor = Wrong;
        foreach (var bug in mBugsInBox.Where(IsTooMuch))
            PaintPlace(bug.GetSlotID(), Wrong);
    }

    /// <summary>Takes the red away as soon as the child goes on.</summary>
    private void Unmark()
    {
        foreach (var number in mNoteText)
            number.pTextColor = mNumberColor;
        for (var slot = 0; slot < mPlaces.Count; slot++)
            PaintPlace(slot, Color.White);
    }

    private void PaintPlace(int slot, Color color) =>
        mPlaces[slot].GetAllBelow<Renderer>()[0].Materials[0].Color = color;

    /// <summary>Suggests a bug and its place, or the button if the box is ready. Null while the child can't play.</summary>
    public (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (IsClickShieldEnabled || !mDoneButton.pInteractableInHierarchy)
            return null;
        var free = Array.IndexOf(mSlotsUse, false);
        if (_Hand.pSelectedObject is var held && held != null && held.Get<BugBehavior>() is { } carried)
            return (IsMissing(carried) == isRight && free >= 0 ? GetPlace(free) : _Blanket, null);
        var isReady = CheckNotepadConditions();
        if (isRight)
        {
            if (isReady)
                return (mDoneButton.Owner, null);
            if (mBugsInBox.Find(IsTooMuch) is { } extra)
                return (extra.Owner, _Blanket);
            return FindOnBlanket(IsMissing) is { } missing && free >= 0 ? (missing.Owner, GetPlace(free)) : null;
        }
        if (!isReady)
            return (mDoneButton.Owner, null);
        return FindOnBlanket(_ => true) is { } other && free >= 0 ? (other.Owner, GetPlace(free)) : null;
    }

    /// <summary>Returns a free place in the box, or null if it is full.</summary>
    public SceneObject? FindFree() => Array.IndexOf(mSlotsUse, false) is >= 0 and var slot ? GetPlace(slot) : null;

    /// <summary>Takes bugs out of the box that the notebook doesn't ask for, and surplus ones, and puts them back on the blanket.</summary>
    public void EmptyBoxOfOthers()
    {
        while (mBugsInBox.Find(IsTooMuch) is { } bug)
        {
            RemoveBug(bug);
            AddBugToPlay(bug);
            Tween.MoveTo(
                bug.Owner,
                bug.Transform.Position,
                _Blanket.Transform.Position,
                new TweenParam(TakeOutTime, EaseType.EaseInOutQuad)
            );
        }
    }

    private bool IsWanted(BugBehavior bug) =>
        pRules.mBugTypeList.Exists(kind => kind.Fits(bug.GetColor(), bug.GetShape()));

    private bool IsMissing(BugBehavior bug) =>
        pRules.mBugTypeList.Exists(kind =>
            kind.Fits(bug.GetColor(), bug.GetShape())
            && mBugsInBox.Count(other => kind.Fits(other.GetColor(), other.GetShape())) < kind.GetNumDesired()
        );

    private bool IsTooMuch(BugBehavior bug) =>
        !pRules.mBugTypeList.Exists(kind =>
            kind.Fits(bug.GetColor(), bug.GetShape())
            && mBugsInBox.Count(other => kind.Fits(other.GetColor(), other.GetShape())) <= kind.GetNumDesired()
        );

    /// <summary>Returns the matching bug nearest to the middle of the blanket, as it is the most likely to be completely visible.</summary>
    private BugBehavior? FindOnBlanket(Predicate<BugBehavior> fits)
    {
        var area = BugBehavior.mPlayArea;
        return mBugsInPlay
            .FindAll(fits)
            .MinBy(bug => Vector3.Distance(bug.Transform.Position, new Vector3(area.Center.X, 0, area.Center.Y)));
    }

    private void CreateNoteIcon(int color, int shape, SceneObject place)
    {
        var icon = _NoteList[shape].Copy(place);
        icon.Transform.LocalPosition = Vector3.Zero;
        var paint = icon.FindBelow("MainRoot")!.Get<Renderer>()!.Materials[0];
        if (color == BugTypeDescription.Any)
            paint.Color = Gray;
        else
            paint.MainTexture = _BugColors[color];
        mNoteIcons.Add(icon);
    }
}
