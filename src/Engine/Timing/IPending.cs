namespace Ironvale.Engine;

/// <summary>An operation in progress that a routine can wait for, such as a load or a transfer.</summary>
public interface IPending
{
    bool Done { get; }
}
