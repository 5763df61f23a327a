namespace DEZidaz;

/// <summary>Callback of an HTTP transfer.</summary>
public delegate void WWWEventHandler(WWWAsyncEvent asyncEvent, IWWWAsync wwwAsync);
