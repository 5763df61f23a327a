namespace DEZidaz;

/// <summary>Raised when a tutorial has ended, whether it was completed or not.</summary>
public delegate void WaitEndEvent();
