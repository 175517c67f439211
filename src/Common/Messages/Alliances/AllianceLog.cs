/*
 * Describes one entry of AllianceLogResponse.logs, with up to four optional texts.
 */
namespace Ironvale.Messages;

public class AllianceLog
{
    public long id;
    public string logType = "";
    public string? data1;
    public string? data2;
    public string? data3;
    public string? data4;
    public long elapsedTime;
}
