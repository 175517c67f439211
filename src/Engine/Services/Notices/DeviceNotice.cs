namespace Ironvale.Engine;

/// <summary>A notification that the desktop shows at a set time.</summary>
/// <param name="Channel">The kind of notification, for desktops that group them.</param>
/// <param name="Color">As "#RRGGBBAA"; most desktops ignore it.</param>
/// <param name="Number">A count for the program's icon; most desktops ignore it.</param>
public sealed record DeviceNotice(string Channel, string Title, string Text, DateTime Utc, string Color, int Number);
