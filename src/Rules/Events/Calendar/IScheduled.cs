namespace Ironvale.Rules;

/// <summary>A row whose run the calendar advances when it is over.</summary>
public interface IScheduled
{
    /// <summary>How long the run still matters after its end.</summary>
    int PostPhasePeriod { get; }

    string GetID();

    void SetRun(string instanceID, DateTime start, DateTime end);
}
