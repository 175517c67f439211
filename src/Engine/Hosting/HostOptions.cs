namespace Ironvale.Engine;

/// <summary>How a run of the engine is set up.</summary>
public sealed record HostOptions
{
    /// <summary>No window, graphics, sound or native library; logic and layouts are the same.</summary>
    public bool Headless { get; init; }

    public string Title { get; init; } = "";

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>Where preferences, caches and logs live; none takes the user's application data.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Records the sound into this file instead of playing it.</summary>
    public string? SoundTo { get; init; }

    public int? Seed { get; init; }

    /// <summary>Replaces the device's clock.</summary>
    public Func<DateTime>? Clock { get; init; }
}
