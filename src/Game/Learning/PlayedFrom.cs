namespace DEZidaz;

/// <summary>Where the running game was opened, and so where its child goes back to.</summary>
public enum PlayedFrom
{
    /// <summary>Behind a door of the village; also while no game runs.</summary>
    Home,

    /// <summary>At a stone of the map.</summary>
    Lesson,

    /// <summary>In a lesson that parents gave.</summary>
    Assignment,

    /// <summary>In the school.</summary>
    FreePlay,

    /// <summary>On the friends' shelf.</summary>
    Friends,

    /// <summary>In the open-air cinema.</summary>
    Films,

    /// <summary>In the lighthouse, for a trophy.</summary>
    Trophies,
}
