namespace Quorvane.Tests.Battle;

public sealed class IdleBattleTests
{
    /// <summary>Works without any screen.</summary>
    [Fact]
    public void The_hero_behind_the_lobby_takes_on_every_change_at_once()
    {
        using var game = new HeadlessGame(1);
        game.Start<IdleBattleManager>(BattleContents.IdleStage, 0);
        var power = StatCalculator.BattlePower.Value;
        var skills = game.Hero.OwnSkills.Values.ToList();
        game.Items.Add(new ItemAbility(AbilityType.Attack, 0.3f), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.True(StatCalculator.BattlePower.Value > power);
        Assert.Equal(skills, game.Hero.OwnSkills.Values);

        power = StatCalculator.BattlePower.Value;
        var bow = (EquipmentItem)game.Items.Add(new RewardData(ItemType.Equipments, nameof(EquipmentKey.Bow_Normal_0), 1, Tier.A, 0),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest)[0];

        game.Equipment.Equip(bow);

        Assert.Equal(SkillName.Arrow, game.Hero.PlayerState.EquipWeaponType);
        Assert.True(StatCalculator.BattlePower.Value > power);

        var characters = Main.Instance.Get<CharacterManager>();
        characters.Characters[CharacterKey.LesserPanda].Recruit();
        characters.SetSelectedCharacter(CharacterKey.LesserPanda);
        Assert.Equal(nameof(CharacterKey.LesserPanda), game.Hero.Animator.FigureName);

        // A real battle keeps what it started with.
        game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        game.Run(0.1f);
        game.Hero.AddSkill(SkillName.Meteor, 1);
        characters.SetSelectedCharacter(CharacterKey.Tuskel);
        Assert.NotNull(game.Hero.GetSkillController(SkillName.Meteor));
    }
}
