namespace DEZidaz;

/// <summary>What calls of every result type share.</summary>
public static class ServiceCall
{
    public delegate object? ProcessDataCallback(string? inData);

    /// <summary>Asks a service as the user who is logged in.</summary>
    public static void Get<T>(
        string endpoint,
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall<T>.Create(ServiceRequest.To(endpoint, method, callback, userData, fields)).DoGet();

    /// <summary>Tells a service something as that user. All fields are signed.</summary>
    public static void Set<T>(
        string endpoint,
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => MakeSet<T>(endpoint, method, callback, userData, fields).DoSet();

    /// <summary>The same, to be sent later.</summary>
    public static ServiceCall<T> MakeSet<T>(
        string endpoint,
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall<T>.Create(ServiceRequest.To(endpoint, method, callback, userData, fields).Signed());

    /// <summary>The call that a provider works for.</summary>
    public interface IParent
    {
        ServiceRequest pServiceRequest { get; }

        /// <summary>Sends it; a call that got no answer can be sent again as it is.</summary>
        void DoSet();

        void OnEvent(IWWWAsync? transfer, WWWAsyncEvent asyncEvent);
    }

    /// <summary>How a request goes on its way.</summary>
    public interface IProvider
    {
        IParent? pParent { get; set; }

        void ProcessGet();

        void ProcessSet();

        void ProcessDelete();

        void ProcessPut();
    }
}
