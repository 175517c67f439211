namespace Ironvale.Engine;

/// <summary>Something under way that a routine can wait for: a load, a transfer.</summary>
public interface IPending
{
    bool Done { get; }
}
