namespace DEZidaz.Room;

/// <summary>
/// Factory for furniture: turns a model from the shop into an object that stands in a room and reacts to taps. The item's attributes add
/// details: "Scale"; "Sound"; "Name", by which other code finds it; "Paper" for wallpapers and floors; "Holds" for what stays on or open,
/// with the time in the tap animation at which it does, in seconds.
/// </summary>
public static class Furniture
{
    public const string Paper = "Paper";

    private const string Fall = "LoadAnim";
    private const string Tap = "Tap";
    private const string On = "On";
    private const string Body = "Anim";

    public static SceneObject Make(Template template, ItemData item, SceneObject? parent)
    {
        if (template.Root.Get<RoomObject>() != null)
            return template.Copy(parent);
        var thing = template.Root.FindChild(Body) != null ? template.Copy(parent) : Wrap(template, parent);
        var box = BoxOf(thing);
        thing.Transform.LocalScale = new Vector3(item.GetAttribute("Scale", 1f));
        if (item.GetAttribute("Name", "") is { Length: > 0 } name)
            thing.Name = name;
        // Activated only when complete, so that its components find one another.
        thing.Active = false;
        thing.Add<RoomObject>();
        var collider = thing.Add<BoxCollider>();
        collider.Center = box.Center;
        collider.Size = box.Size;
        AnswerTaps(thing, item);
        thing.Active = true;
        return thing;
    }

    /// <summary>Returns the width of furniture as it will stand in a room, in meters.</summary>
    public static float WidthOf(Template template, ItemData item) =>
        BoxOf(template.Root).Size.X * item.GetAttribute("Scale", 1f);

    private static Bounds BoxOf(SceneObject thing) =>
        thing
            .GetAllBelow<Renderer>(true)
            .Select(renderer => renderer.WorldBox)
            .Aggregate((all, one) => all.Including(one))
            .Transformed(thing.Transform.WorldInverse);

    private static void AnswerTaps(SceneObject thing, ItemData item)
    {
        var holds = item.GetAttribute("Holds", 0f);
        var answer = holds > 0 ? thing.Add<DHObjectClickableAnimate>() : thing.Add<ObjectClickableAnimate>();
        // Taps don't interrupt a voice-over.
        answer._Object = thing;
        answer._StopVOPoolOnClick = false;
        if (item.GetAttribute("Sound", "") is { Length: > 0 } sound)
            answer._ClickSound = new Sound(Library.Load<SoundClip>(sound), new SoundSettings { _Pool = "SFX_Pool" });
        thing.Add<Animator>().Machine = Library.Load<StateMachine>(holds > 0 ? "SwitchMoves" : "FurnitureMoves");
        if (holds <= 0)
        {
            answer._AnimatorList = [Play(new AnimatorInfo { _Name = Tap, _Type = AnimatorInfo.Trigger })];
            return;
        }
        var clips = thing.Get<ClipPlayer>()!;
        var tap = clips.Find(Tap)!;
        clips.Add(Cut(tap, 0, holds), "TurnOn");
        clips.Add(Cut(tap, holds, tap.Length), "TurnOff");
        answer._AnimatorList = [Switch(false), Switch(true)];
    }

    private static AnimatorInfoList Play(AnimatorInfo info) => new() { _AnimInfos = [info] };

    private static AnimatorInfoList Switch(bool isOn) =>
        Play(
            new AnimatorInfo
            {
                _Name = On,
                _Type = AnimatorInfo.Bool,
                _BoolValue = isOn,
            }
        );

    // Adds default animations to models that have none, such as toys.
    private static SceneObject Wrap(Template template, SceneObject? parent)
    {
        var thing = new SceneObject(template.Name, parent);
        template.Copy(thing).Name = Body;
        var clips = thing.Add<ClipPlayer>();
        clips.Add(Library.Load<Clip>("ThingFalls")!, Fall);
        clips.Add(Library.Load<Clip>("ThingHops")!, Tap);
        return thing;
    }

    private static Clip Cut(Clip whole, float from, float to)
    {
        var part = new Clip { Length = to - from, Wrap = WrapMode.Clamp };
        foreach (var track in whole.Tracks)
        {
            var first = Last(track.Times, from);
            var last = Last(track.Times, to);
            part.Tracks.Add(
                track with
                {
                    Times = [.. track.Times[first..(last + 1)].Select(time => Math.Max(time - from, 0))],
                    Values = track.Values[(first * track.Width)..((last + 1) * track.Width)],
                }
            );
        }
        return part;
    }

    private static int Last(float[] times, float before) =>
        Math.Max(Array.FindLastIndex(times, time => time <= before + .001f), 0);
}
