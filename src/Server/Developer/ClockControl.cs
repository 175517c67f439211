using System.Globalization;
using Microsoft.AspNetCore.Http;

namespace Ironvale.Server;

/// <summary>
/// Lets developers set the clock and its speed: POST /dev/clock?time=2026-12-24T18:00:00Z&amp;speed=60. Omitted values are unchanged; the
/// response contains the time and the speed.
/// </summary>
internal sealed class ClockControl(GameClock clock)
{
    private const double FASTEST = 100_000;

    public async Task Set(HttpContext context)
    {
        string time = context.Request.Query["time"].ToString();
        string speed = context.Request.Query["speed"].ToString();
        DateTimeOffset moment = new(DateTime.UnixEpoch.AddTicks(clock.Ticks));
        double factor = clock.Speed;
        bool understood = (time.Length == 0 || DateTimeOffset.TryParse(time, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out moment))
            && (speed.Length == 0 || double.TryParse(speed, CultureInfo.InvariantCulture, out factor))
            && factor is >= 0 and <= FASTEST;
        if (understood)
            clock.Set(moment.UtcDateTime, factor);
        else
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        await context.Response.WriteAsJsonAsync(new { time = DateTimeOffset.FromUnixTimeSeconds(clock.Now), speed = clock.Speed });
    }
}
