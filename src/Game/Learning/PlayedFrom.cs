namespace DEZidaz;

/// <summary>Place from which the current game was opened, and to which the child returns.</summary>
public enum PlayedFrom
{
    /// <summary>A door in the village. Also the value while no game runs.</summary>
    Home,

    /// <summary>A stone on the map.</summary>
    Lesson,

    /// <summary>An assignment, i.e. a lesson that parents gave.</summary>
    Assignment,

    /// <summary>The school.</summary>
    FreePlay,

    /// <summary>The friends' shelf.</summary>
    Friends,

    /// <summary>The open-air cinema.</summary>
    Films,

    /// <summary>The lighthouse, to win a trophy.</summary>
    Trophies,
}
