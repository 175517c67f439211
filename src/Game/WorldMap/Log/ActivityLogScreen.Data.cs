/*
 * Defines what the rows of the log have in common: a type, a title, a name and an age. Subclasses
 * supply the type, level, trophies and node, from which this base class derives the title and the
 * validity.
 */
namespace Ironvale.Game;

public sealed partial class ActivityLogScreen
{
    /// <summary>
    /// The order matters: GetTitle() uses the value as an index into s_Titles, and
    /// BattleData.GetAttackerID() tests a range of values.
    /// </summary>
    public enum ActivityType
    {
        None,
        InvasionDetected,
        PVEVictory,
        PVEDefeat,
        PVPVictory,
        PVPDefeat,
        HQDefended,
        HQDefeated,
    }

    /// <summary>One log entry; sorts newest first.</summary>
    public abstract class Data : IComparable<Data>
    {
        private static readonly string[] s_Titles =
        [
            "None", "Text_ActLog_ItemInvasion", "Text_ActLog_ItemAtkSuccess", "Text_ActLog_ItemAtkFailed", "Text_ActLog_ItemAtkSuccess",
            "Text_ActLog_ItemAtkFailed", "Text_ActLog_ItemHQDefended", "Text_ActLog_ItemHQDefeated",
        ];

        /// <summary>
        /// The age at the moment m_TimeStamp. An entry created with 60 is 90 seconds old when
        /// Time.Now has advanced by 30.
        /// </summary>
        private float m_ElapsedTime;
        private double m_TimeStamp = Time.Now;

        protected Data(int elapsedTime) => m_ElapsedTime = elapsedTime;

        protected string Name { get; set; } = "";

        public string GetName() => Name;

        /// <summary>
        /// None and values beyond the table are kept away from the array, so its first element only
        /// holds the place of None.
        /// </summary>
        public string GetTitle() => GetActivityType() is > ActivityType.None and <= ActivityType.HQDefeated and var type
            ? LocUtil.Localize(s_Titles[(int)type])
            : "Unknown";

        /// <summary>Seconds since it happened.</summary>
        public float GetElapsedTime() => (float)(Time.Now - m_TimeStamp) + m_ElapsedTime;

        /// <summary>
        /// Makes the entry the newest by age, but moves no row; ActivityLogScreen.Skip() does that
        /// itself.
        /// </summary>
        public void StompTimeStamp()
        {
            m_ElapsedTime = 0;
            m_TimeStamp = Time.Now;
        }

        public int CompareTo(Data? other) => other == null ? -1 : GetElapsedTime().CompareTo(other.GetElapsedTime());

        public abstract ActivityType GetActivityType();

        public abstract int GetDeltaTrophies();

        public abstract int GetLevel();

        public abstract string GetNodeID();

        public virtual bool IsValid() => GetNodeID().Length > 0;
    }
}
