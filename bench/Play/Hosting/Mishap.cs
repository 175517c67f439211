namespace Ironvale.Bench.Play;

/// <summary>The faults that can affect a response.</summary>
public enum Mishap
{
    None,
    Silence,
    Missing,
    Damage,
    CutShort,
}
