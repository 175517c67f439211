namespace Ironvale.Engine;

/// <summary>The configuration of the <see cref="Host"/>.</summary>
public sealed record HostOptions
{
    /// <summary>No window, graphics, sound or native libraries; logic and layout are unaffected.</summary>
    public bool Headless { get; init; }

    public string Title { get; init; } = "";

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>Called before the process ends because this computer can't open a window with OpenGL 3.3.</summary>
    public Action WhenNoWindow { get; init; } = static () => { };

    /// <summary>The folder for preferences, caches and logs; null uses the user's application data folder.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Records the sound into this file instead of playing it.</summary>
    public string? SoundTo { get; init; }

    /// <summary>Prints only warnings and errors; the log file has everything.</summary>
    public bool QuietConsole { get; init; }

    public int? Seed { get; init; }

    /// <summary>Frames wait for background work and have no time budgets, so that loads take the same frames on every machine.</summary>
    public bool Lockstep { get; init; }

    /// <summary>Replaces the device's clock.</summary>
    public Func<DateTime>? Clock { get; init; }
}
