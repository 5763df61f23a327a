namespace Zidaz;

/// <summary>A component that places or sizes rectangles when something that they depend on has changed.</summary>
internal interface ILayoutStep
{
    /// <summary>True while the component is queued in <see cref="CanvasLayout"/>.</summary>
    bool IsRequested { get; set; }

    /// <summary>Registers the component with its rectangle. Called before all hooks, also on inactive objects.</summary>
    void Register();

    void Arrange();
}
