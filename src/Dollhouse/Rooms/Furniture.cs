namespace DEZidaz.Room;

/// <summary>
/// The shop sells models; here they get what they need to stand in a room and to answer a tap. A thing's attributes say the rest: "Scale",
/// "Sound", "Name" for what others look for, "Paper" for what covers walls or floors, and "Holds" for what stays on or open: the second of its tap at which it looks so.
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
        // Its parts wake up when all of them are there.
        thing.Active = false;
        thing.Add<RoomObject>();
        var collider = thing.Add<BoxCollider>();
        collider.Center = box.Center;
        collider.Size = box.Size;
        AnswerTaps(thing, item);
        thing.Active = true;
        return thing;
    }

    /// <summary>In metres, as it will stand in a room.</summary>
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
        // A tap doesn't cut off a voice that speaks to the child.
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

    // Toys and other words have no clips of their own.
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
