/*
 * Keys the shortcuts by the ID that AchievableData.GoToID links to.
 */
namespace Ironvale.Rules;

public sealed class GoToDB : DataBase<GoToData, string>;
