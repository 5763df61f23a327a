namespace Zidaz;

/// <summary>Off-mesh link: connects two points on surfaces, such as both sides of a door. Can be switched off to close it.</summary>
public sealed class NavigationLink : Component
{
    /// <summary>Start of the link in local space.</summary>
    public Vector3 From
    {
        get;
        set => Change(ref field, value);
    } = new(0, 0, -.5f);

    /// <summary>End of the link in local space.</summary>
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

    /// <summary>Area type, which agents can exclude with their mask; see <see cref="Navigation.Area"/>.</summary>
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
