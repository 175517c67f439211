namespace Ironvale.Rules;

/// <summary>A row with a run that the calendar moves on when it is over.</summary>
public interface IScheduled
{
    /// <summary>How long the run still matters after its end.</summary>
    int PostPhasePeriod { get; }

    string GetID();

    void SetRun(string instanceID, DateTime start, DateTime end);
}
