namespace DEZidaz;

/// <summary>A tutorial has ended, whether it was completed or not.</summary>
public delegate void WaitEndEvent();
