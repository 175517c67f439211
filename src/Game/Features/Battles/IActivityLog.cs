namespace Ironvale.Game;

/// <summary>The list of past battles.</summary>
public interface IActivityLog
{
    void Init(ServerInterface.InvasionLoadResponse reply);
}
