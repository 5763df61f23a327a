namespace Zidaz;

/// <summary>Update list: the components that override one of the update hooks, in the order in which they are called.</summary>
internal sealed class UpdateList(bool late, bool newestFirst)
{
    private static readonly UpdateList[] Updates = Make(late: false);
    private static readonly UpdateList[] LateUpdates = Make(late: true);

    private readonly List<Component> mMembers = [];
    private bool mUnsorted;

    /// <summary>Adds a component that has started to the lists of the hooks that it overrides.</summary>
    public static void Register(Component component)
    {
        var facts = component.TypeInfo;
        if (facts.HasUpdate && component.UpdateList is null)
            (component.UpdateList = Updates[(int)facts.Rank]).Add(component);
        if (facts.HasLateUpdate && component.LateUpdateList is null)
            (component.LateUpdateList = LateUpdates[(int)facts.Rank]).Add(component);
    }

    public static void RunUpdates()
    {
        foreach (var ticker in Updates)
            ticker.Run();
    }

    public static void RunLateUpdates()
    {
        foreach (var ticker in LateUpdates)
            ticker.Run();
    }

    internal static void Reset()
    {
        foreach (var ticker in Updates)
            ticker.mMembers.Clear();
        foreach (var ticker in LateUpdates)
            ticker.mMembers.Clear();
    }

    private static UpdateList[] Make(bool late) =>
        [.. Enum.GetValues<Rank>().Select(rank => new UpdateList(late, rank == Rank.Screens))];

    private void Add(Component component)
    {
        mUnsorted |= mMembers.Count > 0 && mMembers[^1].Serial > component.Serial;
        mMembers.Add(component);
    }

    // Stopped components are removed here in one pass, so that disabling one costs nothing.
    private void Run()
    {
        var count = 0;
        for (var i = 0; i < mMembers.Count; i++)
        {
            var member = mMembers[i];
            if (member.Running)
                mMembers[count++] = member;
            else if (late)
                member.LateUpdateList = null;
            else
                member.UpdateList = null;
        }
        mMembers.RemoveRange(count, mMembers.Count - count);
        if (mUnsorted)
            mMembers.Sort((a, b) => a.Serial.CompareTo(b.Serial));
        mUnsorted = false;

        for (var i = 0; i < count; i++)
        {
            var member = mMembers[newestFirst ? count - 1 - i : i];
            if (!member.Running || member.IsDestroyed)
                continue;
            try
            {
                if (late)
                    member.CallLateUpdate();
                else
                    member.CallUpdate();
            }
            catch (Exception e)
            {
                Log.Exception(e, member);
            }
        }
    }
}
