namespace Ironvale.Game;

/// <summary>Lists the behaviours that hide their unit right now, so that detectors can reveal them.</summary>
public static class StealthManager
{
    private static readonly OrderedDictionary<int, IClient> s_Stealthed = [];

    static StealthManager() => Host.OnReset(s_Stealthed.Clear);

    public interface IClient
    {
        int GetInstanceID();

        Unit GetUnit();

        void Reveal(float revealDuration);
    }

    public static void Register(IClient client) => s_Stealthed.TryAdd(client.GetInstanceID(), client);

    public static void Remove(IClient client) => s_Stealthed.Remove(client.GetInstanceID());

    /// <summary>The live list, in the order of registration. Revealing a client may remove it.</summary>
    public static IReadOnlyList<IClient> GetStealthed() => s_Stealthed.Values;
}
