namespace Quorvane.BattleUi;

/// <summary>The pages about the hero's run as a popup, from wherever skills are chosen.</summary>
internal sealed class Popup_OwnSkills(Player hero) : Popup
{
    protected override Node Build() => Frame(static () => Lang.K.main_show_skill, new OwnSkills(hero).Sized(824, 1200), CloseButton(Close));
}
