/*
 * Holds the rows of MissionTunable, looked up by their string id.
 */
namespace Ironvale.Rules;

public sealed class MissionTunableDB : DataBase<MissionTunable, string>;
