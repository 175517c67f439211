namespace Ironvale.Game;

/// <summary>The upload of error logs.</summary>
public interface IErrorLogs
{
    void Enable(string buildNumber, string revision, string buildType, string environment);

    void SetUserID(string name);
}
