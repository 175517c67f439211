/*
 * Names the kinds of destination a GoToData row can have; None is the default.
 */
namespace Ironvale.Rules;

public enum GoToChunkType
{
    None,
    Screen_Convo,
    Battle_Convo,
    Building_Convo,
    Screen,
    Battle,
    Building,
    Scene_Convo,
}
