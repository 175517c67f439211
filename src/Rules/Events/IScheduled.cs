namespace Ironvale.Rules;

/// <summary>A row with a run that the calendar moves on when it is over.</summary>
public interface IScheduled
{
    string Id { get; }
    string InstanceId { set; }
    string Start { get; set; }
    string End { get; set; }
    int PostPhaseSeconds { get; }
}
