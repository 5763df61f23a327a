namespace DEZidaz;

/// <summary>The lessons of one land along a path, on which the child's avatar goes from one to the next.</summary>
public partial class Map : ZVBehaviour
{
}
