namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>The harbour village: says hello, invites a child who doesn't know what to do, and opens what lies behind the doors.</summary>
public class VillageManager : ZVBehaviour
{
    private const float Near = 1;

    // Metres: above all that stands in the village, higher than a jetty, and between the child's figure and a bush.
    private const float Above = 5;
    private const float Low = .35f;
    private const float Room = .3f;

    public SoundClip? _Music;
    public AudioSequencer _Hello;

    /// <summary>For a child who has never been here.</summary>
    public AudioSequencer _FirstHello;

    /// <summary>Leads a child who does nothing to the lessons: each time until one is done, then in turn with the other invitations.</summary>
    public AudioSequencer _ToLessons;

    /// <summary>In place of it once all lessons of the year are done.</summary>
    public AudioSequencer _ToFavourites;
    public AudioSequencer _Invitations;

    /// <summary>Behind it are the lessons.</summary>
    public ObjectFlash? _InvitingDoor;

    /// <summary>The first that waits is shown in place of the lessons.</summary>
    public List<NewPlace> _NewPlaces;

    /// <summary>Taps on the sign of the house that is spoken of, until the child touches something.</summary>
    public UISign? _Hand;

    /// <summary>Seconds without a touch; each further invitation waits that much longer.</summary>
    public float _InviteAfter = 15;
    public VillageFigure? _Friend;
    public CameraFollow? _Camera;

    public UIMainMenu? _Menu;

    /// <summary>Where the pages of the menu lie: the child's figure walks there with the camera.</summary>
    public Transform? _Square;
    public Transform? _Jetty;

    /// <summary>Where the child's own house hides its figure: who is sent there stands beside it.</summary>
    public Collider? _BehindHouse;

    private float mIdleTime;
    private int mUnheeded;
    private bool mIsGreeted;
    private bool mIsFlying;

    protected override void Start()
    {
        base.Start();
        if (_Camera != null)
            _Camera.StartFollow();
        // Opened without a level around it, nobody else tells.
        if (Stage.FindFirst<CommonLevel>() == null)
            OnLevelReady();
    }

    protected override void Update()
    {
        if (mIsFlying != AvAvatar.IsFlying())
        {
            mIsFlying = !mIsFlying;
            WatchPage();
        }
        mIdleTime += Clock.Delta;
        // Who is on a boat or in the air watches where that goes.
        var isCarried = VillageChild.pFigure is { pState: AvatarState.NONE or AvatarState.ONSPLINE };
        if (Inputs.AnyBusy || isCarried || UI._GlobalExclusiveUI != null || ResourceManager.pLevelLoading)
        {
            mIdleTime = 0;
            mUnheeded = 0;
            if (_Hand != null)
                _Hand.Owner.Active = false;
        }
        // Stars and trophies are told meanwhile, each to its end.
        if (!mIsGreeted || mIdleTime < _InviteAfter * (mUnheeded + 1) || Speech.pIsSpeaking)
            return;
        mIdleTime = 0;
        mUnheeded++;
        // Who rides or swims may only rest at its play: words come first, and it is fetched when they aren't heeded.
        if (
            mUnheeded == 1
            && VillageChild.pFigure is { } child
            && (child.pPlayerMounted || child.pSubState == AvatarSubState.SWIMMING)
        )
        {
            _Invitations.Play(null);
            return;
        }
        if (InviteToNewPlace())
            return;
        if (UserProductMap.pLessonsDone == 0 || mUnheeded % 2 == 1)
            InviteTo(_InvitingDoor, UserProductMap.pIsYearDone ? _ToFavourites : _ToLessons);
        else
            _Invitations.Play(null);
    }

    /// <summary>The load screen is gone.</summary>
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

    /// <summary>The child has tapped the ground.</summary>
    public void WalkTo(Vector3 place)
    {
        if (VillageChild.pFigure is not { } child)
            return;
        if (_Menu != null)
            _Menu.TurnTo(UIMainMenu.Page.HOME);
        if (_BehindHouse != null && _BehindHouse.WorldBox is var hidden && hidden.Contains(place))
            place.X = hidden.Max.X;
        child.MoveTo(ComeBefore(place));
        Watch(child.transform);
    }

    /// <summary>Who taps a bush or a rock wants to be there, not on top of it.</summary>
    private static Vector3 ComeBefore(Vector3 place)
    {
        var thing = place.Z;
        while (place.Z < thing + 2 && Utilities.GetGroundHeight(place with { Y = Above }, 2 * Above) > Low)
            place.Z += .2f;
        return place.Z == thing ? place : place + Vector3.UnitZ * Room;
    }

    /// <summary>The camera goes along with something; with the child's figure without it.</summary>
    public void Watch(Transform? moving)
    {
        if (moving == null && VillageChild.pFigure is { } child)
            moving = child.transform;
        if (_Camera == null || moving == null)
            return;
        _Camera._Target = moving;
        _Camera.StartFollow();
    }

    /// <summary>The menu shows its other page: the camera goes to the jetty, or back.</summary>
    public void OnPageShown(UIMainMenu.Page page)
    {
        var place = page == UIMainMenu.Page.HOME ? _Square : _Jetty;
        // A flight goes on to its end.
        if (place != null && !AvAvatar.IsFlying() && VillageChild.pFigure is { } child)
            child.MoveTo(place.Position);
        WatchPage();
    }

    /// <summary>The camera rests at the jetty, or goes along with the child's figure on the square and in the air.</summary>
    public void WatchPage() => Watch(UIMainMenu._Screen == UIMainMenu.Page.HOME || AvAvatar.IsFlying() ? null : _Jetty);

    /// <summary>The child comes out of a house: nobody has to tell it of that one any more.</summary>
    internal void Learn(VillageDoor house)
    {
        if (
            _NewPlaces.Find(place => place._IsToldOnce && place._Door != null && place._Door.Owner == house.Owner) is
            { } known
        )
            UserState.AddTutorial(known._Tutorial);
    }

    /// <summary>False if none waits.</summary>
    private bool InviteToNewPlace()
    {
        var waiting = _NewPlaces.FindAll(place => place.pIsWaiting);
        // The map has just told of the one that waits since the last lesson.
        var place = waiting.Find(place => place._Lessons == UserProductMap.pLessonsDone) ?? waiting.FirstOrDefault();
        if (place == null)
            return false;
        InviteTo(place._Door, place._Invitation);
        if (place._IsToldOnce)
            UserState.AddTutorial(place._Tutorial);
        return true;
    }

    /// <summary>From wherever it is, the child's figure comes back to the square, where all signs are in view.</summary>
    private void InviteTo(ObjectFlash? door, AudioSequencer words)
    {
        words.Play(null);
        if (door == null)
            return;
        if (_Menu != null)
            _Menu.TurnTo(UIMainMenu.Page.HOME);
        if (
            VillageChild.pFigure is { pState: AvatarState.IDLE } child
            && _Square != null
            && Vector3.Distance(child.transform.Position, _Square.Position) > Near
        )
            child.MoveTo(_Square.Position);
        WatchPage();
        door.Play();
        if (_Hand == null || Stage.FindAll<UISign>().Find(sign => sign._House == door.Owner) is not { } sign)
            return;
        _Hand._Place = sign._Place;
        _Hand.Owner.Active = true;
    }

    private IEnumerator Greet()
    {
        var page = UIMainMenu._Screen;
        while (UILoading.pIsWelcoming)
            yield return null;
        // Back from a game to the school's page, the child doesn't see who greets it. Who has gone on already isn't called back.
        if (Map.pIsFreePlayMode || UI._GlobalExclusiveUI != null || UIMainMenu._Screen != page)
            yield break;
        var visited = "VillageVisited" + UserInfo.pInstance?.UserID;
        var isFirst = !StoredSettings.Has(visited);
        if (isFirst)
            InviteTo(_InvitingDoor, _FirstHello);
        else if (!InviteToNewPlace())
            InviteTo(UserProductMap.pLessonsDone == 0 ? _InvitingDoor : null, _Hello);
        StoredSettings.Set(visited, 1);
    }
}
