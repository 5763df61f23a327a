namespace DEZidaz;

public delegate void WWWEventHandler(WWWAsyncEvent asyncEvent, IWWWAsync wwwAsync);
