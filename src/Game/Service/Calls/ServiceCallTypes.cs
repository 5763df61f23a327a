namespace DEZidaz;

/// <summary>Members shared by server calls of all result types.</summary>
public static class ServiceCall
{
    public delegate object? ProcessDataCallback(string? inData);

    /// <summary>Sends a query as the user who is logged in.</summary>
    public static void Get<T>(
        string endpoint,
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall<T>.Create(ServiceRequest.To(endpoint, method, callback, userData, fields)).DoGet();

    /// <summary>Sends a change as the user who is logged in. All fields are signed.</summary>
    public static void Set<T>(
        string endpoint,
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => MakeSet<T>(endpoint, method, callback, userData, fields).DoSet();

    /// <summary>Creates such a call without sending it.</summary>
    public static ServiceCall<T> MakeSet<T>(
        string endpoint,
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall<T>.Create(ServiceRequest.To(endpoint, method, callback, userData, fields).Signed());

    /// <summary>Call that is sent by a provider.</summary>
    public interface IParent
    {
        ServiceRequest pServiceRequest { get; }

        /// <summary>Sends the call. If there was no reply, it can be sent again unchanged.</summary>
        void DoSet();

        void OnEvent(IWWWAsync? transfer, WWWAsyncEvent asyncEvent);
    }

    /// <summary>Sends requests in the way that a service expects.</summary>
    public interface IProvider
    {
        IParent? pParent { get; set; }

        void ProcessGet();

        void ProcessSet();

        void ProcessDelete();

        void ProcessPut();
    }
}
