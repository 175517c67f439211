namespace Ironvale.Bench.Loading;

/// <summary>One wait of the player.</summary>
/// <param name="Seconds">Until the loading screen was gone.</param>
/// <param name="Work">Processor time of all cores meanwhile.</param>
/// <param name="Megabytes">Physical memory, some seconds after the wait.</param>
internal sealed record Reading(string Name, double Seconds, double Work, double Megabytes);
