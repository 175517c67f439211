namespace Ironvale.Game;

/// <summary>A flat figure made of sprites on joints, which plays its movements by name.</summary>
public interface IFigure
{
    /// <summary>Decides which sprites it wears.</summary>
    string InitialSkin { get; set; }

    /// <summary>What it plays after <see cref="Reinitialise"/>.</summary>
    string StartAnimation { get; set; }

    bool StartLoop { get; set; }

    float TimeScale { get; }

    /// <summary>Begins anew with skin and animation as they are set now.</summary>
    void Reinitialise();

    /// <summary>Seconds of what a track plays now.</summary>
    float GetDuration(int track);

    /// <summary>Plays something after what is playing.</summary>
    /// <returns>Its length in seconds.</returns>
    float Queue(int track, string name, bool loop, float delay);
}
