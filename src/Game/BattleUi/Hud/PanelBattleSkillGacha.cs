namespace Quorvane.BattleUi;

/// <summary>Three slot machines that turn lucky coins into skills, with some luck.</summary>
internal sealed class PanelBattleSkillGacha : Node
{
    public PanelBattleSkillGacha(SkillGacha gacha) =>
        Add(Row([.. gacha.Machines.Select(machine => new Machine(gacha, machine).Sharing())]).Spaced(18).Across(Align.Stretch).Filling());

    private sealed class Machine : Node
    {
        private const float ReelSize = 170;
        private const int Turns = 6;
        private const float PicturesPerSecond = 14;

        private readonly SkillGacha _gacha;
        private readonly SkillGachaMachine _machine;
        private readonly SlotMachineSlot _reel = new() { SlotHeight = ReelSize, IconSize = 140 };
        private readonly Node _rays;

        public Machine(SkillGacha gacha, SkillGachaMachine machine)
        {
            (_gacha, _machine) = (gacha, machine);
            var color = Palette.Of(machine.Tier);
            _rays = Icon("rays", 260).Tinted(color).CenterAt(165, 140).Faded(0).Rotating();
            this.Named("machine" + machine.Tier).Add(
                Group().OnWell().Filling(), new Box(default, 20) { Border = 5, BorderColor = color }.Filling(), _rays,
                Label("txtChance", () => (machine.Chance, machine.BonusChance), static chance => TextOf(chance.Chance, chance.BonusChance))
                    .Outlined().Pinned(0.5f, 0, 0, 12),
                _reel.Sized(ReelSize, ReelSize).Pinned(0.5f, 0, 0, 58),
                Label("txtRemain", () => machine.Remaining, remaining => $"{remaining}/{machine.Limit}")
                    .Sized(26).Colored(Palette.Muted).Pinned(0.5f, 0, 0, 236),
                Button("btnRoll", RollSkill, Icon("atlas_main_icon_luckycoin", 46),
                    Label("txtPrice", () => machine.Price, static price => $"{price}").Styled(TextStyles.Button).RedWhile(() => !machine.CanPay))
                    .EnabledWhile(() => !gacha.IsPlayingGacha).Sized(240, 96).Pinned(0.5f, 1, 0, 18)
                    .NotYetUnless(() => machine.CanPay, static () => Lang.K.main_popup_battleskillshop_short)
                    .ShownWhile(() => machine.IsOpen || machine.IsRolling));
        }

        private string TierIcon => "icon_SkillGacha_" + _machine.Tier;

        protected override void OnShown() => _reel.Initialize([TierIcon], TierIcon, SlotStopStyle.EaseOut);

        /// <summary>Hiding the machine ends its roll and its animations at once.</summary>
        protected override void OnHidden()
        {
            (_reel.Shift, _rays.Opacity) = (Vector2.Zero, 0);
            if (_machine.IsRolling)
                Finish();
        }

        /// <summary>The reel pauses with the battle, so the player sees what he paid for.</summary>
        protected override void OnRefresh() => _reel.IsInert = _gacha.Battle.IsBattlePause;

        protected override void OnStep(float seconds)
        {
            if (_machine.IsRolling && !_reel.IsRunning)
                ShowResult();
        }

        private static string TextOf(float chance, float bonus) =>
            Percent($"{chance * 100:0.#}") + (bonus > 0 ? " " + $"+{Percent($"{bonus * 100:0.#}")}".Colored(Palette.Good) : "");

        private void RollSkill()
        {
            if (!_machine.RollSkill())
                return;
            _reel.Initialize([TierIcon], _machine.WonSkill?.IconFor(_gacha.Battle.Player) ?? TierIcon, SlotStopStyle.EaseOut);
            _reel.StartSlot(Turns, PicturesPerSecond);
            SFXManager.Instance.PlaySound(SFXType.slotmachine_start);
        }

        private void ShowResult()
        {
            Finish();
            if (_machine.WonSkill is not null)
            {
                _rays.Animate(0.9f, Easing.Swing, progress => _rays.Opacity = progress);
                return;
            }
            SFXManager.Instance.PlaySound(SFXType.Fail);
            _reel.Shake();
        }

        private void Finish()
        {
            _machine.Finish();
            if (_machine.WonSkill is { } won)
                _gacha.Battle.Choices.Add(new GainedSkillsChoice([won]), isPrimary: true);
        }
    }
}
