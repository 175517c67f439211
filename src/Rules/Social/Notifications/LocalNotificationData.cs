/*
 * Describes the text, repetition and delay of one notification. Title and body hold text keys, not
 * the words to show.
 */
namespace Ironvale.Rules;

/// <summary>A notification shown outside the game.</summary>
[Sheet("LocalNotificationData")]
public sealed class LocalNotificationData : IDataDictItem<string>
{
    public string NotificationID = "";
    [TextKey] public string TitleID = "";
    [TextKey] public string BodyID = "";
    public int Priority;
    public int RepeatCount;
    public float RepeatPeriodMin;
    public float ScheduleDelayMin;
    /// <summary>
    /// False unless the sheet sets it, so a row has to be switched on explicitly.
    /// </summary>
    public bool IsEnabled;

    public string GetID() => NotificationID;
}
