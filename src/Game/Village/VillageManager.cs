namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>
/// Manager of the harbor village, the game's main menu: greets the child, invites it somewhere when it is idle, and directs avatar and
/// camera.
/// </summary>
public class VillageManager : ZVBehaviour
{
    private const float Near = 1;

    /// <summary>Height from which the ground is measured, above everything in the village, in meters.</summary>
    private const float Above = 5;

    /// <summary>Greatest height of ground that can be walked on, such as a jetty, in meters.</summary>
    private const float Low = .35f;

    /// <summary>Distance in meters that the avatar keeps from a bush or a rock.</summary>
    private const float Room = .3f;

    /// <summary>Greatest distance from the square or the jetty in meters, to the left or right, that is well in view from there.</summary>
    private const float InSight = 3.5f;

    public SoundClip? _Music;
    public AudioSequencer _Hello;

    /// <summary>Greeting for a child's first visit.</summary>
    public AudioSequencer _FirstHello;

    /// <summary>
    /// Invitation to the lessons for an idle child: the only one until a lesson is done, then alternating with the others.
    /// </summary>
    public AudioSequencer _ToLessons;

    /// <summary>Replaces the invitation to the lessons once all lessons of the year are done.</summary>
    public AudioSequencer _ToFavourites;
    public AudioSequencer _Invitations;

    /// <summary>Sign that leads to the lessons.</summary>
    public ObjectFlash? _InvitingDoor;

    /// <summary>Places that the child is to discover; one that is due takes precedence over the lessons.</summary>
    public List<NewPlace> _NewPlaces;

    /// <summary>Hand that taps on the sign of the place being announced, until the next input or words about something else.</summary>
    public UISign? _Hand;

    /// <summary>Seconds without input before the first invitation; the pause before each further one is longer by the same time.</summary>
    public float _InviteAfter = 15;
    public VillageFigure? _Friend;
    public CameraFollow? _Camera;

    public UIMainMenu? _Menu;

    /// <summary>Where the avatar goes, followed by the camera, when the menu shows its home page.</summary>
    public Transform? _Square;

    /// <summary>Where the avatar goes when the menu shows its profile page.</summary>
    public Transform? _Jetty;

    /// <summary>
    /// Area in which the picture board hides the avatar. If it is sent there, it goes beside the board instead, on the side that the child
    /// has tapped.
    /// </summary>
    public Collider? _BehindBoard;

    private float mIdleTime;

    /// <summary>Number of invitations since the last input.</summary>
    private int mUnheeded;
    private bool mIsGreeted;
    private bool mIsFlying;
    private bool mHasTurnedInFlight;

    /// <summary>True while the avatar is on its way from a house to the square, and not yet in sight.</summary>
    private bool mIsComing;

    /// <summary>Way on which an invitation has sent the idle avatar, and whether the avatar was riding then.</summary>
    private (Spline? Path, bool IsRiding) mInvitedWay;

    protected override void Start()
    {
        base.Start();
        if (_Camera != null)
            _Camera.StartFollow();
        // Without a level component in the scene, nothing else makes this call.
        if (Stage.FindFirst<CommonLevel>() == null)
            OnLevelReady();
    }

    protected override void Update()
    {
        if (mIsFlying != AvAvatar.IsFlying())
        {
            mIsFlying = !mIsFlying;
            // The flight ends where it began, which may be out of sight of the signs.
            if (!mIsFlying && mHasTurnedInFlight)
                OnPageShown(UIMainMenu._Screen);
            else
                WatchPage();
            mHasTurnedInFlight = false;
        }
        if (_Camera != null && _Camera._Target == _Square && VillageChild.pFigure is { } walker)
        {
            var isInSight = IsInSight(walker.transform.Position, _Square);
            mIsComing &= !isInSight && walker.mSpline is not null;
            if (!isInSight && !mIsComing)
                Watch(walker.transform);
        }
        LetPlay();
        mIdleTime += Clock.Delta;
        // A child whose avatar is on a boat or in the air is watching, not idle.
        var isCarried = VillageChild.pFigure is { pState: AvatarState.NONE or AvatarState.ONSPLINE };
        if (Inputs.AnyBusy || isCarried || UI._GlobalExclusiveUI != null || ResourceManager.pLevelLoading)
        {
            mIdleTime = 0;
            mUnheeded = 0;
            if (_Hand != null)
                _Hand.Owner.Active = false;
        }
        // Lets speech end first, such as the announcement of stars and trophies.
        if (!mIsGreeted || mIdleTime < _InviteAfter * (mUnheeded + 1) || Speech.pIsSpeaking)
            return;
        mIdleTime = 0;
        mUnheeded++;
        // A child at the jetty, or whose avatar rides or swims, may be pausing in its play: the first invitation is only spoken, the next
        // one brings the avatar back.
        if (
            mUnheeded == 1
            && (
                UIMainMenu._Screen == UIMainMenu.Page.PROFILE
                || VillageChild.pFigure is { } child
                    && (child.pPlayerMounted || child.pSubState == AvatarSubState.SWIMMING)
            )
        )
        {
            SuggestOther();
            return;
        }
        // As long as a lesson from home is waiting, the hand points at nothing else.
        if (Stage.FindFirst<UIActiveUserAssignments>() is { pVisible: true } lessons)
        {
            if (mUnheeded % 2 == 1)
                lessons.Invite();
            else
                SuggestOther();
            return;
        }
        if (InviteToNewPlace())
            return;
        if (UserProductMap.pLessonsDone == 0 || mUnheeded % 2 == 1)
            InviteTo(_InvitingDoor, UserProductMap.pIsYearDone ? _ToFavourites : _ToLessons);
        else
            SuggestOther();
    }

    /// <summary>Called when the loading screen has gone.</summary>
    public void OnLevelReady()
    {
        if (mIsGreeted)
            return;
        mIsGreeted = true;
        var music = SoundChannel.Play(_Music, "Music_Pool", true);
        if (music != null)
            music.pLoop = true;
        if (_Friend != null)
            _Friend.PlayGesture("Wave");
        StartRoutine(Greet());
    }

    /// <summary>Called when the child has tapped the ground.</summary>
    public void WalkTo(Vector3 place)
    {
        if (VillageChild.pFigure is not { } child)
            return;
        // At the jetty and in the sea behind it, the signs of its page stay as long as the avatar does. They come when it walks there.
        var isAtJetty =
            UIMainMenu._Screen == UIMainMenu.Page.PROFILE
                ? IsInSight(place, _Jetty) || IsBehindJetty(place)
                : IsInSight(place, _Jetty) && !IsInSight(place, _Square);
        if (_Menu != null)
            _Menu.TurnTo(isAtJetty ? UIMainMenu.Page.PROFILE : UIMainMenu.Page.HOME);
        if (_BehindBoard != null && _BehindBoard.WorldBox is var hidden && hidden.Contains(place))
            place.X = IsRightOf(hidden, place) ? hidden.Min.X : hidden.Max.X;
        child.MoveTo(ComeBefore(place));
        // Until the child has found the lessons, the view stays on the square, so that their sign doesn't slip away from its finger.
        Watch(
            isAtJetty && IsInSight(place, _Jetty) ? _Jetty
            : UserProductMap.pLessonsDone == 0 && IsInSight(place, _Square) ? _Square
            : child.transform
        );
    }

    /// <summary>True if a place is well in view while the camera looks at the square or the jetty.</summary>
    private static bool IsInSight(Vector3 place, Transform? center) =>
        center != null && Math.Abs(place.X - center.Position.X) < InSight;

    private bool IsBehindJetty(Vector3 place) =>
        _Square != null
        && _Jetty != null
        && (place.X - _Jetty.Position.X) * (_Jetty.Position.X - _Square.Position.X) > 0;

    /// <summary>True if the child sees the place to the right of the board that stands in front of the hidden area.</summary>
    private static bool IsRightOf(Bounds hidden, Vector3 place) =>
        Camera.Main is { } view
        && view.WorldToScreen(place).X > view.WorldToScreen(hidden.Center with { Z = hidden.Max.Z }).X;

    /// <summary>Moves the target of a walk from the top of a bush or a rock to the ground in front of it.</summary>
    private static Vector3 ComeBefore(Vector3 place)
    {
        var thing = place.Z;
        while (place.Z < thing + 2 && Utilities.GetGroundHeight(place with { Y = Above }, 2 * Above) > Low)
            place.Z += .2f;
        return place.Z == thing ? place : place + Vector3.UnitZ * Room;
    }

    /// <summary>Makes the camera follow an object, or the avatar if null.</summary>
    public void Watch(Transform? moving)
    {
        if (moving == null && VillageChild.pFigure is { } child)
            moving = child.transform;
        if (_Camera == null || moving == null)
            return;
        _Camera._Target = moving;
        _Camera.StartFollow();
    }

    /// <summary>Called when the menu shows its other page: avatar and camera go to the jetty, or back to the square.</summary>
    public void OnPageShown(UIMainMenu.Page page)
    {
        var place = page == UIMainMenu.Page.HOME ? _Square : _Jetty;
        // A flight isn't interrupted.
        mHasTurnedInFlight = AvAvatar.IsFlying();
        if (place != null && !mHasTurnedInFlight && VillageChild.pFigure is { } child)
            child.MoveTo(place.Position);
        WatchPage();
    }

    /// <summary>
    /// Called when the child comes out of a house. Its avatar walks to the square while the view rests there, so that the child finds every
    /// sign where it always is.
    /// </summary>
    internal void ComeHome()
    {
        if (_Square != null && UIMainMenu._Screen == UIMainMenu.Page.HOME && VillageChild.pFigure is { } child)
        {
            mIsComing = true;
            child.MoveTo(_Square.Position);
        }
        // A place at the jetty may have been announced before the avatar was there to follow.
        else if (_Jetty != null && _Hand != null && _Hand.Owner.Active)
            VillageChild.pFigure?.MoveTo(_Jetty.Position);
        WatchPage();
    }

    /// <summary>Points the camera at the jetty, or lets it follow the avatar if that is on the square or in the air.</summary>
    public void WatchPage() =>
        Watch(
            AvAvatar.IsFlying() ? null
            : UIMainMenu._Screen != UIMainMenu.Page.HOME ? _Jetty
            : mIsComing ? _Square
            : null
        );

    /// <summary>Called when the child goes into a house, which therefore needs no announcement any more.</summary>
    internal void Learn(VillageDoor house)
    {
        if (
            _NewPlaces.Find(place => place._IsToldOnce && place._Door != null && place._Door.Owner == house.Owner) is
            { } known
        )
            UserState.AddTutorial(known._Tutorial);
    }

    /// <summary>
    /// Names something else that the child can do. The hand doesn't point at the last place any more. The next visit continues the list,
    /// since hardly any child waits for a second suggestion.
    /// </summary>
    private void SuggestOther()
    {
        if (_Hand != null)
            _Hand.Owner.Active = false;
        var suggested = "VillageSuggested" + UserInfo.pInstance?.UserID;
        var next = StoredSettings.GetInt(suggested) % _Invitations._Clips.Length;
        Speech.Say(_Invitations._Clips[next]);
        StoredSettings.Set(suggested, next + 1);
    }

    /// <summary>
    /// Invites the child to the next new place. Returns false if none is due, or if the last greeting has already named it.
    /// </summary>
    private bool InviteToNewPlace(bool isGreeting = false)
    {
        var waiting = _NewPlaces.FindAll(place => place.pIsWaiting);
        // The map has just announced a place that became due with the last lesson, so that one comes first.
        var place = waiting.Find(place => place._Lessons == UserProductMap.pLessonsDone) ?? waiting.FirstOrDefault();
        if (place == null)
            return false;
        if (isGreeting)
        {
            var greeted = "VillageGreeted" + UserInfo.pInstance?.UserID;
            if (StoredSettings.GetText(greeted) == place._Tutorial)
                return false;
            StoredSettings.Set(greeted, place._Tutorial);
        }
        InviteTo(place._Door, place._Invitation);
        if (place._IsToldOnce)
            UserState.AddTutorial(place._Tutorial);
        return true;
    }

    /// <summary>
    /// Plays an invitation and highlights its door. An idle avatar returns to the square, from where all signs are in view, or goes to the
    /// jetty if the sign is there.
    /// </summary>
    private void InviteTo(ObjectFlash? door, AudioSequencer words)
    {
        words.Play(null);
        if (door == null)
            return;
        var isAtJetty =
            _Menu != null
            && _Menu._ProfilePage.GetAllBelow<UISign>(inactive: true).Exists(sign => sign._House == door.Owner);
        if (_Menu != null)
            _Menu.TurnTo(isAtJetty ? UIMainMenu.Page.PROFILE : UIMainMenu.Page.HOME);
        var place = isAtJetty ? _Jetty : _Square;
        if (
            VillageChild.pFigure is { pState: AvatarState.IDLE } child
            && place != null
            && Vector3.Distance(child.transform.Position, place.Position) > Near
        )
        {
            child.MoveTo(place.Position);
            mInvitedWay = (child.mSpline, child.pPlayerMounted);
        }
        WatchPage();
        door.Play();
        if (_Hand == null || Stage.FindAll<UISign>().Find(sign => sign._House == door.Owner) is not { } sign)
            return;
        _Hand._Place = sign._Place;
        _Hand.Owner.Active = true;
    }

    /// <summary>
    /// Ends the way of an invitation when the child mounts its pet or gets off: it plays where it is, and wouldn't expect to be carried away.
    /// </summary>
    private void LetPlay()
    {
        if (
            mInvitedWay.Path is { } path
            && VillageChild.pFigure is { } child
            && ReferenceEquals(child.mSpline, path)
            && child.pPlayerMounted != mInvitedWay.IsRiding
        )
            child.ClearSpline();
    }

    private IEnumerator Greet()
    {
        var page = UIMainMenu._Screen;
        while (UILoading.pIsWelcoming)
            yield return null;
        // A child who returns from a game to the school's page wouldn't see who greets it, and one who has already moved on, or is on its
        // way to a door, isn't called back.
        if (
            Map.pIsFreePlayMode
            || UI._GlobalExclusiveUI != null
            || UIMainMenu._Screen != page
            || VillageChild.pFigure?.pActivateObject != null
        )
            yield break;
        var visited = "VillageVisited" + UserInfo.pInstance?.UserID;
        var isFirst = !StoredSettings.Has(visited);
        if (isFirst)
            InviteTo(_InvitingDoor, _FirstHello);
        else if (!InviteToNewPlace(isGreeting: true))
            InviteTo(UserProductMap.pLessonsDone == 0 ? _InvitingDoor : null, _Hello);
        StoredSettings.Set(visited, 1);
    }
}
