namespace Ironvale.Engine;

/// <summary>
/// Downloads and opens a bundle. If a hash is given, the cache is used, and a download that doesn't match the hash counts as a network
/// error.
/// </summary>
public sealed class BundleRequest(string url, string hash = "") : IPending
{
    private readonly WebTransfer m_Transfer = WebTransfer.Get(url);
    private bool m_IsFromCache;
    private bool m_IsSent;

    public bool Done { get; private set; }

    public bool NetworkError { get; private set; }

    /// <summary>The server has sent something else than the hash promised: damaged, or from another version.</summary>
    public bool IsOther { get; private set; }

    public string ErrorText { get; private set; } = "";

    /// <summary>The HTTP status; 0 if no request was sent.</summary>
    public int Status => m_Transfer.Status;

    /// <summary>Whether a request was sent and the response is not complete yet.</summary>
    public bool IsDownloading => m_IsSent && !m_Transfer.Done;

    public long ReceivedBytes => m_Transfer.ReceivedBytes;

    public float Progress => Done || m_IsFromCache ? 1 : m_Transfer.Progress;

    /// <summary>Null until done, after an error, or if the bundle was already loaded.</summary>
    public AssetBundle? Bundle { get; private set; }

    public BundleRequest Send()
    {
        Task<AssetBundle?> reading = BundlePreload.Take(hash);
        BackgroundWork.Track(reading, () =>
        {
            if (reading is { IsCompletedSuccessfully: true, Result: { } bundle })
                Take(bundle);
            else
                Download();
        });
        return this;
    }

    public void Abort()
    {
        if (!Done)
            Fail("aborted");
        m_Transfer.Abort();
    }

    private void Download()
    {
        if (Done)
            return;
        m_IsSent = true;
        m_Transfer.Ended += TakeDownload;
        m_Transfer.Send();
    }

    private void TakeDownload()
    {
        if (Done)
            return;
        if (m_Transfer.NetworkError || m_Transfer.HttpError)
        {
            NetworkError = m_Transfer.NetworkError;
            Finish(m_Transfer.ErrorText);
            return;
        }

        byte[] bytes = m_Transfer.TakeBytes();
        Task<AssetBundle?> opening = Task.Run(
            () => hash.Length == 0 || TryStore(bytes) ? AssetBundle.Read(BundleCache.Open(hash) ?? new MemoryStream(bytes, writable: false)) : null);
        BackgroundWork.Track(opening, () =>
        {
            if (IsOther)
                Fail("the bundle is corrupt or from another version");
            else
                Take(opening.IsCompletedSuccessfully ? opening.Result : null);
        });
    }

    /// <summary>If the disk is full or the folder can't be written, this download still succeeds; it just isn't cached.</summary>
    private bool TryStore(byte[] bytes)
    {
        try
        {
            IsOther = !BundleCache.Store(hash, bytes);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Host.Post(() => Log.Warning($"A bundle can't be cached: {problem.Message}"));
        }

        return !IsOther;
    }

    private void Take(AssetBundle? bundle)
    {
        if (Done)
            return;
        m_IsFromCache = Status == 0;
        Bundle = bundle?.Enter();
        Finish(Bundle == null ? "the bundle can't be opened" : "");
    }

    private void Fail(string reason)
    {
        NetworkError = true;
        Finish(reason);
    }

    private void Finish(string error)
    {
        ErrorText = error;
        Done = true;
    }
}
