namespace Cindervale;

/// <summary>Asks a web server one thing at a time. Ask each frame whether it <see cref="IsDone"/>; nothing is ever tried again by itself.</summary>
/// <param name="name">Who asks, for the log.</param>
public sealed class WebRequester(string name)
{
    private WebRequest? webRequest;
    private string address = "";
    private bool isDone;

    /// <summary>Of the last <see cref="GET"/>, as people write it.</summary>
    public string FinalURL { get; private set; } = "";

    public string Response { get; private set; } = "";

    /// <summary>Empty if all went well.</summary>
    public string Error { get; private set; } = "";

    public bool HasError => Error.Length > 0;
    public bool IsRunning => webRequest != null;

    /// <summary>There is an answer, or there will be none.</summary>
    public bool IsDone
    {
        get
        {
            if (webRequest is { IsDone: true } request)
                Take(request);
            return isDone;
        }
    }

    public void POST(string url, IReadOnlyDictionary<string, string?> fields, float limitSeconds = FloatConsts.WebRequestTimeout)
    {
        if (Refuses(nameof(POST)))
            return;
        var form = new Dictionary<string, string>();
        foreach (var (field, value) in fields)
        {
            if (field.Length == 0)
                Log.Warn($"WARNING: {name}.POST: postParams contains a key with no length. Removing.");
            else if (value == null)
                Log.Warn($"WARNING: {name}.POST: postParam key {field} has a null value. Setting to an empty string.");
            if (field.Length > 0)
                form[field] = value ?? "";
        }
        Begin(url, Web.Post(url, form, limitSeconds));
    }

    /// <returns>The whole address; null if another request is still running.</returns>
    public string? GET(string url, IReadOnlyDictionary<string, string>? fields = null)
    {
        if (Refuses(nameof(GET)))
        {
            FinalURL = "";
            return null;
        }
        FinalURL = fields == null ? url : url + "?" + string.Join('&', fields.Select(static field => $"{field.Key}={field.Value}"));
        string sent = fields == null
            ? url
            : url + "?" + string.Join('&', fields.Select(static field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}"));
        Begin(url, Web.Get(sent, FloatConsts.WebRequestTimeout));
        return FinalURL;
    }

    /// <summary>Nobody waits for the answer any more.</summary>
    public void Cancel()
    {
        webRequest?.Cancel();
        webRequest = null;
    }

    private bool Refuses(string method)
    {
        if (webRequest != null)
            Log.Warn($"WARNING: {name}.{method}: webRequest already exists.");
        return webRequest != null;
    }

    private void Begin(string url, WebRequest request)
    {
        (webRequest, address, isDone) = (request, url, false);
        Response = Error = "";
    }

    /// <summary>Answers and queries may hold what is nobody's business: the log only tells where they came from, and how long they are.</summary>
    private void Take(WebRequest request)
    {
        (webRequest, isDone) = (null, true);
        (Response, Error) = (request.Text, request.Error ?? "");
        if (HasError)
            Log.Warn($"WARNING: {name}: {address}: {Error}");
        else
            Log.Info($"{name}: {address} has answered with {Response.Length} letters.");
    }
}
