namespace Zidaz;

/// <summary>Joins two places of surfaces, such as two rooms, the banks of a brook or both sides of a door. Its own switch opens and closes it.</summary>
public sealed class NavigationLink : Component
{
    /// <summary>From the object.</summary>
    public Vector3 From
    {
        get;
        set => Change(ref field, value);
    } = new(0, 0, -.5f);

    /// <summary>From the object.</summary>
    public Vector3 To
    {
        get;
        set => Change(ref field, value);
    } = new(0, 0, .5f);

    public bool IsOneWay
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>What agents can leave out by their mask; see <see cref="Navigation.Area"/>.</summary>
    public string Area
    {
        get;
        set => Change(ref field, value);
    } = Navigation.Walkable;

    protected override void OnEnable()
    {
        base.OnEnable();
        NavigationGraph.Change();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        NavigationGraph.Change();
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        NavigationGraph.Change();
    }
}
