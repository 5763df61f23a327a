namespace Zidaz;

/// <summary>A component that places or sizes rectangles when something that they depend on has changed.</summary>
internal interface ILayoutStep
{
    /// <summary>Waits in the queue of <see cref="CanvasLayout"/>.</summary>
    bool IsAsked { get; set; }

    /// <summary>Tells the own rectangle of itself; comes before all hooks, also on inactive objects.</summary>
    void Join();

    void Arrange();
}
