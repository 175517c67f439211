/*
 * Checks a box's period and describes the box for the log; both comparisons are strict, so with
 * start 100 and end 200 it isn't available at 100 but still is at 200.
 */
namespace Ironvale.Game;

/// <summary>Compares a box's period with the server's clock.</summary>
public static class GachaDataExtensions
{
    extension(GachaData box)
    {
        public bool IsStarted() => box.start < ServerTime.UtcNowTimestamp;

        public bool IsExpired() => box.end < ServerTime.UtcNowTimestamp;

        public bool IsAvailable() => box.IsStarted() && !box.IsExpired();

        public string Describe() =>
            $"id {box.id}, instance {box.instid}, resets {box.reset_cnt}, from {box.start} ({ServerTime.TimestampToDateTime(box.start):u}) "
            + $"to {box.end} ({ServerTime.TimestampToDateTime(box.end):u}), slots {box.buyouts?.Length ?? 0}";
    }
}
