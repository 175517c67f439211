namespace Ironvale.Tests;

/// <summary>What can happen to an answer on its way.</summary>
public enum Mishap
{
    None,
    Silence,
    Missing,
    Damage,
    CutShort,
}
